/*
 * Checks that registrations become layered initial values and that a sheet without any comes back
 * unchanged.
 */
import { expect, test } from 'vitest';
import { shadowSafeCss } from './shadowSafeCss';

test('registered properties get their initial values inside a shadow root', () => {
  const css = `/* @property --old { } */
@property --x{syntax:"*";inherits:false}
@property --size { syntax: "<length>"; inherits: true; initial-value: 0 0 #0000; }
p { color: red }`;
  expect(shadowSafeCss(css)).toBe(
    `@layer properties{*,::before,::after,::backdrop{--x:initial}:host{--size:0 0 #0000}}\n${css}`,
  );
  expect(shadowSafeCss('p { color: red }')).toBe('p { color: red }');
  // The nested braces keep the registration pattern from matching, so one keyword is counted but
  // none is read.
  expect(() => shadowSafeCss('@property --x { @supports { } }')).toThrow('0 of 1');
});
