import { FiltersEngine } from '@ghostery/adblocker';

export interface FilterSources {
  readonly lists: readonly string[];
  /** The scripts that the lists name, and their digest. */
  readonly resources: { readonly text: string; readonly sha256: string } | undefined;
}

/** The rules of these lists, as they are stored. */
export function buildRules({ lists, resources }: FilterSources): Uint8Array {
  const engine = FiltersEngine.parse(lists.join('\n'));
  if (resources) engine.updateResources(resources.text, resources.sha256);
  return engine.serialize();
}
