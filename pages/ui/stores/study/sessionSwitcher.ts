import { createNewest } from '../../../../src/state/newest';

export interface StudySession {
  stop(): void | Promise<void>;
}

export interface SessionSwitcher<Kind extends string> {
  /** Runs this kind of study session and no other. */
  use(kind: Kind): void;
}

/** Keeps one study session at a time: each is stopped before the next one starts. */
export function createSessionSwitcher<Kind extends string>(
  starters: Readonly<Record<Kind, () => Promise<StudySession>>>,
): SessionSwitcher<Kind> {
  let current: Kind | null = null;
  const uses = createNewest();
  let running: Promise<StudySession | null> = Promise.resolve(null);

  async function start(kind: Kind, isNewest: () => boolean, before: Promise<StudySession | null>) {
    try {
      await (await before)?.stop();
      return await starters[kind]();
    } catch (error) {
      console.error('[Tessaline] 学习会话没启动起来：', error);
      // The same kind may be asked for again.
      if (isNewest()) current = null;
      return null;
    }
  }

  return {
    use(kind) {
      if (kind === current) return;
      current = kind;
      running = start(kind, uses.begin(), running);
    },
  };
}
