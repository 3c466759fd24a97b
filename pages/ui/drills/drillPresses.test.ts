/*
 * Checks when Tab and Enter are left to the buttons around a line instead of the drill.
 */
import { expect, test } from 'vitest';
import { createWayOut } from './drillPresses';

test('Shift+Tab leads to the buttons around a line, where Tab is no key of the drill', () => {
  const leadsOut = createWayOut();
  const on = (target: string, key: string, shiftKey = false) =>
    leadsOut({ key, shiftKey, target: { closest: () => target === 'button' || null } } as never);
  const taken = (...keys: Parameters<typeof on>[]) => keys.map((key) => on(...key));

  // A button that was clicked with the mouse keeps the focus, too.
  expect(taken(['line', 'Tab'], ['button', 'Tab'], ['button', 'Enter'])).not.toContain(true);
  expect(taken(['line', 'Tab', true], ['button', 'Tab'], ['button', 'Enter'])).not.toContain(false);
  // The closure still remembers the way out from the expectation before, so this shows that a
  // plain Tab on the line cancels it.
  expect(taken(['line', 'Tab'], ['button', 'Tab'])).not.toContain(true);
});
