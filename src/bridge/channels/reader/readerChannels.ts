import { books } from './books';
import { discovery } from './discovery';
import { exports } from './exports';
import { items } from './items';
import { preparation } from './preparation';
import { search } from './search';
import { subscriptions } from './subscriptions';
import { synced } from './synced';

/** Subscriptions, what is in them, and books. */
export const reader = {
  ...subscriptions,
  ...items,
  ...search,
  ...discovery,
  ...preparation,
  ...books,
  ...exports,
  ...synced,
};
