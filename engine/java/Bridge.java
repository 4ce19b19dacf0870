package engine;

import java.lang.ref.Cleaner;
import java.lang.reflect.Constructor;
import java.lang.reflect.Executable;
import java.lang.reflect.InvocationHandler;
import java.lang.reflect.InvocationTargetException;
import java.lang.reflect.Method;
import java.lang.reflect.Proxy;
import java.util.Map;

/** The Java side of Jvm.cpp: finds classes, methods and fields by their names and arguments. */
final class Bridge {
  private static final Cleaner cleaner = Cleaner.create();
  private static final Map<Class<?>, Class<?>> plain =
      Map.of(int.class, Integer.class, float.class, Float.class, boolean.class, Boolean.class);

  private Bridge() {}

  static Object create(String className, Object[] arguments) throws Throwable {
    Constructor<?> constructor = choose(Class.forName(className).getConstructors(), className, arguments);
    try {
      return constructor.newInstance(arguments);
    } catch (InvocationTargetException thrown) {
      throw thrown.getCause();
    }
  }

  static Object call(Object target, String className, String name, Object[] arguments) throws Throwable {
    Class<?> type = target != null ? target.getClass() : Class.forName(className);
    Method method = choose(type.getMethods(), name, arguments);
    method.trySetAccessible(); // its class may not be public
    try {
      return method.invoke(target, arguments);
    } catch (InvocationTargetException thrown) {
      throw thrown.getCause();
    }
  }

  static Object field(String className, String name) throws Throwable {
    return Class.forName(className).getField(name).get(null);
  }

  /** The most specific one that takes these arguments. */
  private static <E extends Executable> E choose(E[] all, String name, Object[] arguments)
      throws NoSuchMethodException {
    E best = null;
    for (E each : all) {
      if (!each.getName().equals(name) || !fit(arguments, each.getParameterTypes())) continue;
      if (best == null || isNarrower(each.getParameterTypes(), best.getParameterTypes())) best = each;
    }
    if (best != null) return best;
    throw new NoSuchMethodException(name + " with " + arguments.length + " such arguments");
  }

  private static boolean fit(Object[] arguments, Class<?>[] types) {
    if (arguments.length != types.length) return false;
    for (int i = 0; i < types.length; ++i) {
      boolean fits =
          arguments[i] == null ? !types[i].isPrimitive() : asObject(types[i]).isInstance(arguments[i]);
      if (!fits) return false;
    }
    return true;
  }

  private static boolean isNarrower(Class<?>[] types, Class<?>[] others) {
    for (int i = 0; i < types.length; ++i) {
      if (!asObject(others[i]).isAssignableFrom(asObject(types[i]))) return false;
    }
    return true;
  }

  private static Class<?> asObject(Class<?> type) { return plain.getOrDefault(type, type); }

  /** Makes an object whose calls go to the listener with that number, until the object is collected. */
  static Object implement(String interfaceName, long listener) throws ClassNotFoundException {
    Class<?> type = Class.forName(interfaceName);
    InvocationHandler handler = new Handler(type, listener);
    cleaner.register(handler, () -> forget(listener));
    return Proxy.newProxyInstance(type.getClassLoader(), new Class<?>[] {type}, handler);
  }

  private record Handler(Class<?> type, long listener) implements InvocationHandler {
    @Override
    public Object invoke(Object proxy, Method method, Object[] arguments) {
      if (method.getDeclaringClass() != Object.class) {
        hear(listener, method.getName(), arguments != null ? arguments : new Object[0]);
        return null;
      }
      switch (method.getName()) {
        case "equals":
          return proxy == arguments[0];
        case "hashCode":
          return System.identityHashCode(proxy);
        default:
          return type.getName() + " of the program";
      }
    }
  }

  private static native void hear(long listener, String method, Object[] arguments);

  private static native void forget(long listener);
}
