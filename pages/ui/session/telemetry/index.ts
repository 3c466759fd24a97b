export {
  currentStatPlatform,
  enterScreen,
  reportUiErrors,
  sendTelemetryAction,
  setStatPlatform,
  statPlatformOfKey,
} from './telemetry';
