import type { Members } from './channel';
import { app } from './channels/app';
import { fs } from './channels/fs';
import { global } from './channels/global';
import { kv } from './channels/kv';
import { lens } from './channels/lens';
import { library } from './channels/library';
import { reader } from './channels/reader';
import { runtime } from './channels/runtime';
import { scope } from './channels/scope';
import { shadow } from './channels/shadow';
import { stage } from './channels/stage';
import { systemMt } from './channels/systemMt';
import { vault } from './channels/vault';
import { web } from './channels/web';

/** Every channel between the pages and the host, by family. */
export const channels = {
  kv,
  runtime,
  vault,
  scope,
  shadow,
  fs,
  library,
  reader,
  web,
  stage,
  global,
  lens,
  systemMt,
  app,
};

/** Fixed facts of this run, read when the bridge script starts. */
export interface BridgeFacts {
  readonly platform: string;
  readonly dev: boolean;
  /** The application's own. */
  readonly version: string;
  readonly skipOnboard: boolean;
  readonly loginWall: boolean;
  readonly noMini: boolean;
  readonly startPage?: string;
  /** A folder with a film to try the application with. */
  readonly sample?: string;
  /** Nobody signs in: there are no accounts, or a development start does without. */
  readonly noAccount?: boolean;
}

type Families = Omit<typeof channels, 'app' | 'fs'>;

/** The global `tessaline` of the application page and the background page. */
export type Bridge = BridgeFacts &
  Members<typeof app> & { readonly [Family in keyof Families]: Members<Families[Family]> } & {
    readonly fs: Omit<Members<typeof fs>, 'dropped'> & {
      /** Takes the files of a drop; those without a path on disk are left out. */
      readonly dropped: (files: readonly File[]) => Promise<readonly string[]>;
    };
  };
