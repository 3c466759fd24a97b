// Interfaces that come without an installer: signed, tried, and taken back when they fail.
export { interfaceFile, interfaceLabel, interfaceUpdates } from './interfaceUpdates';
