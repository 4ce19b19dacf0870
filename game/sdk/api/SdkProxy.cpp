#include "game/sdk/api/SdkProxy.h"

#include "engine/base/Static.h"

namespace Orvane::Api {

SdkProxy& SdkProxy::Instance() {
  static Static<std::unique_ptr<SdkProxy>> instance;
  if (!*instance) instance->reset(new SdkProxy);
  if (OrvaneClientFactory::IsThere()) (*instance)->TakeClient();  // another listener may be told earlier
  return **instance;
}

SdkProxy::SdkProxy() {
  OrvaneClientFactory::WhenThere([this] { TakeClient(); });
}

void SdkProxy::TakeClient() {
  if (std::exchange(hasClient_, true)) return;
  client_ = OrvaneClientFactory::Instance().SdkProxy();
  PassOn(client_->OnPaid, OnPaid, *this);
  PassOn(client_->OnPaySuccess, OnPaySuccess, *this);
  PassOn(client_->OnPayFailure, OnPayFailure, *this);
  PassOn(client_->OnPayCanceled, OnPayCanceled, *this);
  PassOn(client_->OnExcodeSuccess, OnExcodeSuccess, *this);
  PassOn(client_->OnExcodeFailure, OnExcodeFailure, *this);
  PassOn(client_->OnExcodeCanceled, OnExcodeCanceled, *this);
  PassOn(client_->OnExitConfirm, OnExitConfirm, *this);
  PassOn(client_->OnExitCancel, OnExitCancel, *this);
  PassOn(client_->OnInitSuccess, OnInitSuccess, *this);
}

}  // namespace Orvane::Api
