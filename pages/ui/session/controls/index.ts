export { type Controls, createControls } from './controls';
export { displayOf } from './display';
export { createPlaybackSettings, type PlaybackSettings } from './playbackSettings';
export { createSignInGate, type SignInGate } from './signInGate';
