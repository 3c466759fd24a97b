import { existsSync } from 'node:fs';
import { openDatabase } from '../../data/sqlite';
import { isDamage } from './damagedDatabase';

/**
 * Whether a reader database holds any source. One that is damaged may: nobody shall discard it as
 * empty.
 */
export function hasSources(file: string): boolean {
  if (!existsSync(file)) return false;
  try {
    const db = openDatabase(file);
    try {
      return db.prepare('select 1 from sources limit 1').get() !== undefined;
    } finally {
      db.close();
    }
  } catch (error) {
    return isDamage(error);
  }
}
