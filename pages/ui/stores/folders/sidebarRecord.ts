// How the learner arranged the subscriptions. The record is synced with the account.

import { isRecord } from '../../../../src/outsideData/checks';
import { SUBSCRIPTION_ORDER_AT_FIRST } from '../../../../src/settings/allDefaults';

export interface SidebarFolder {
  readonly id: string;
  readonly name: string;
  readonly open: boolean;
}

export interface SidebarPlace {
  /** Null outside of all folders. */
  readonly folder: string | null;
  /** Position in that list, as of the last move into it. */
  readonly at: number;
}

export interface SidebarLayout {
  readonly folders: readonly SidebarFolder[];
  /** By the key of the source. Who subscribes again finds it where it was. */
  readonly place: Readonly<Record<string, SidebarPlace>>;
  /** Another device may know further orders. */
  readonly sort: string;
}

export const DEFAULT_SIDEBAR_LAYOUT: SidebarLayout = {
  folders: [],
  place: {},
  sort: SUBSCRIPTION_ORDER_AT_FIRST,
};

const isFolder = (value: unknown): value is SidebarFolder =>
  isRecord(value) && typeof value.id === 'string' && typeof value.name === 'string';

const readPlaces = (places: Readonly<Record<string, unknown>>) =>
  Object.fromEntries(
    Object.entries(places).filter(([, place]) => isRecord(place)),
  ) as unknown as SidebarLayout['place'];

export function readSidebarLayout(value: unknown): SidebarLayout | null {
  if (!isRecord(value) || !Array.isArray(value.folders) || !isRecord(value.place)) return null;
  if (typeof value.sort !== 'string') return null;
  return {
    folders: value.folders.filter(isFolder),
    place: readPlaces(value.place),
    sort: value.sort,
  };
}

/** Where a source stands now: a folder that is gone leaves its sources outside. */
export function folderOf({ folders, place }: SidebarLayout, key: string): string | null {
  const folder = place[key]?.folder ?? null;
  return folders.some(({ id }) => id === folder) ? folder : null;
}
