// A committee of neural networks. This game doesn't run them.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct ANNComitee final {
  struct ANNData final {
    struct ANNLayerData final {
      struct ANNNodeData final {
        enum class ANNNodeType : int32_t { Sigmoid, Linear, ReLU, Cubic, Quad, Tanh, Last = Tanh };

        List<double> weights;
        double biasWeight = 0;
        ANNNodeType nodeType = ANNNodeType::Sigmoid;

        FIELD_NUMBERS((1, weights), (2, biasWeight), (3, nodeType))
      };

      List<ANNNodeData> nodes;

      FIELD_NUMBERS((1, nodes))
    };

    struct ANNTrainingParameters final {
      double momentumConstant = 0;
      double leakConstant = 0;
      double deltaStep = 0;
      float trainingSetPercentage = 0;

      FIELD_NUMBERS((1, momentumConstant), (2, leakConstant), (3, deltaStep), (4, trainingSetPercentage))
    };

    List<ANNLayerData> layers;
    int32_t inputNum = 0;
    int32_t outputNum = 0;
    Nested<ANNTrainingParameters> trainingParams;
    bool hasConverged = false;
    Text name;
    Text datasetFile;
    double normalisationFactor = 0;

    FIELD_NUMBERS((1, layers), (2, inputNum), (3, outputNum), (4, trainingParams), (5, hasConverged),
                  (6, name), (7, datasetFile), (8, normalisationFactor))
  };

  List<ANNData> networks;

  FIELD_NUMBERS((1, networks))
};

}  // namespace ProtoModels
