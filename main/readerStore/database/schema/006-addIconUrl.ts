import type { Migration } from '../../../data/database';
import { addColumnOnce } from './addColumnOnce';

/** A site's own icon, found in its web page. What a feed says never touches it. */
export const addIconUrl: Migration = (db) => addColumnOnce(db, 'sources', 'icon_url', 'text');
