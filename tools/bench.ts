// Runs every measurement in tools/bench/, or those of the subjects named on the command line.
import { readdirSync } from 'node:fs';
import { basename } from 'node:path';
import type { Measurement } from './measurement';

const folder = new URL('bench/', import.meta.url);
const wanted = process.argv.slice(2);
let slow = 0;

for (const file of readdirSync(folder).sort()) {
  const subject = basename(file, '.ts');
  // Names are compared without their ending, so `books` picks books.ts, and with no names given
  // every .ts file runs.
  if (!file.endsWith('.ts') || (wanted.length > 0 && !wanted.includes(subject))) continue;
  const { measurements }: { measurements: readonly Measurement[] } = await import(
    new URL(file, folder).href
  );
  for (const { name, unit, atMost, measure } of measurements) {
    // One at a time, so that measurements do not take processor time from each other. A value
    // equal to its limit still passes.
    const value = await measure();
    const ok = value <= atMost;
    if (!ok) slow++;
    console.log(
      `${ok ? '✓' : '✗'} ${subject}: ${name}: ${value.toFixed(2)} ${unit} (at most ${atMost})`,
    );
  }
}
// Exits even if a measurement left something open.
process.exit(slow > 0 ? 1 : 0);
