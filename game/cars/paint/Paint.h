#pragma once

void RegisterPaint();
