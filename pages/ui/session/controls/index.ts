export { type Controls, createControls } from './controls';
export { displayOf } from './display';
export { createSignInGate, type SignInGate } from './signInGate';
