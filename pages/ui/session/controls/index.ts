export { type Controls, createControls } from './controls';
export { createSignInGate, type SignInGate } from './signInGate';
