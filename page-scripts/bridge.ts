import type { IpcRenderer } from 'electron';
import type { Channel } from '../src/bridge/channel';
import { type Bridge, type BridgeFacts, channels } from '../src/bridge/channels';
import { messageOf } from '../src/outsideData/messageOf';

/** The page's end of the channels; `ipcRenderer` fits. */
export type PageIpc = Pick<IpcRenderer, 'invoke' | 'send' | 'on' | 'removeListener'>;

interface PageProcess {
  readonly platform: string;
  readonly argv: readonly string[];
}

// The framework puts this and the error's name in front of the host's own text, which pages show and
// compare. Node's own errors have a code there, too.
const WRAPPING = /^Error invoking remote method '[^']*': (?:\w+(?: \[\w+\])?: )?/;

function bareError(error: unknown): Error {
  return new Error(messageOf(error).replace(WRAPPING, ''));
}

function createMember(ipc: PageIpc, channel: Channel): unknown {
  switch (channel.kind) {
    case 'call':
      return (...args: unknown[]) =>
        ipc.invoke(channel.name, ...args).catch((error) => {
          throw bareError(error);
        });
    case 'send':
      return (...args: unknown[]) => ipc.send(channel.name, ...args);
    case 'event':
      return (listener: (...args: unknown[]) => void) => {
        const hear = (_event: unknown, ...args: unknown[]) => {
          try {
            listener(...args);
          } catch (error) {
            reportError(error); // the other listeners still hear the event
          }
        };
        ipc.on(channel.name, hear);
        return channel.lasting ? undefined : () => void ipc.removeListener(channel.name, hear);
      };
  }
}

function createFamily<Family extends object>(ipc: PageIpc, family: Family) {
  return Object.fromEntries(
    Object.entries(family).map(([name, channel]) => [name, createMember(ipc, channel)]),
  );
}

/** Packaged builds pass no page switches, so there every fact but the platform has its default. */
export function readFacts({ platform, argv }: PageProcess): BridgeFacts {
  const switchValue = (name: string) =>
    argv.find((arg) => arg.startsWith(`--tessaline-${name}=`))?.split('=')[1];
  const startPage = switchValue('start');
  const sample = switchValue('sample');
  return {
    platform,
    dev: argv.includes('--tessaline-dev'),
    version: switchValue('version') ?? '0',
    skipOnboard: argv.includes('--tessaline-no-onboard'),
    loginWall: !argv.includes('--tessaline-no-login-wall'),
    noMini: argv.includes('--tessaline-no-mini'),
    ...(startPage !== undefined && { startPage }),
    ...(sample !== undefined && { sample: decodeURIComponent(sample) }),
    ...(argv.includes('--tessaline-no-account') && { noAccount: true }),
  };
}

/** Addresses and keys in place of the built-in ones. Only development starts give any. */
export function readDeployment(argv: readonly string[]): unknown {
  const given = argv.find((arg) => arg.startsWith('--tessaline-deployment='));
  return given && JSON.parse(given.slice(given.indexOf('=') + 1));
}

/** The page's object `tessaline`: one member for each channel, and no logic of its own. */
export function createBridge(
  ipc: PageIpc,
  process: PageProcess,
  pathOfFile: (file: File) => string,
): Bridge {
  const { app, ...families } = channels;
  const members = Object.fromEntries(
    Object.entries(families).map(([name, family]) => [name, createFamily(ipc, family)]),
  ) as Pick<Bridge, keyof typeof families>;
  const { fs } = members;
  const sendDropped = fs.dropped as unknown as (paths: readonly string[]) => Promise<string[]>;
  return {
    ...readFacts(process),
    ...(createFamily(ipc, app) as Pick<Bridge, keyof typeof app>),
    ...members,
    fs: {
      ...fs,
      dropped: (files) => sendDropped(files.map(pathOfFile).filter(Boolean)),
    },
  };
}
