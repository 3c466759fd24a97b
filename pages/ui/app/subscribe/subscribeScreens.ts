import type { Bridge } from '../../../../src/bridge/channels';
import type { ImportReport } from '../../../../src/reader/records';
import { createObservable, type Observable } from '../../../../src/state/observable';
import type { ImportProgress } from '../../subscriptions';

interface ShownImport {
  readonly isFromApple: boolean;
  /** Null while it runs. */
  readonly report: ImportReport | null;
  readonly progress: ImportProgress | null;
  /** The learner does something else meanwhile. */
  readonly isHidden: boolean;
}

interface OpenScreens {
  /** What the dialog looks up at first; null while it is closed. */
  readonly adding: string | null;
  readonly importing: ShownImport | null;
}

/** Everything that brings new subscriptions, over whatever page is shown. */
export interface SubscribeScreens extends Observable<OpenScreens> {
  /** Offers to subscribe. A text is looked up at once. */
  add(text?: string): void;
  closeAdding(): void;
  /** Asks for a file with a list of subscriptions. */
  importOpml(): void;
  importOpmlFile(path: string): void;
  /** Takes over the subscriptions of the system's own podcasts. */
  importApple(): void;
  exportOpml(): void;
  /** Puts the import out of sight. It goes on, and its result comes back into sight. */
  closeImport(): void;
  /** Looks at one address of an import's result again; the others wait behind the dialog. */
  retry(url: string): void;
}

interface SubscribeScreensDeps {
  readonly reader: Pick<
    Bridge['reader'],
    'importOpml' | 'importOpmlFile' | 'importApple' | 'exportOpml' | 'onImport'
  >;
  /** Settles once it is known whether somebody is signed in. */
  readonly whenSignedIn: () => Promise<boolean>;
  readonly signIn: () => void;
  /** Shows the learner a text; null takes it away. */
  readonly tell: (text: string | null) => void;
}

const UNREADABLE = '读不了这个文件，换一个 OPML 文件再试';

export function createSubscribeScreens(deps: SubscribeScreensDeps): SubscribeScreens {
  const { reader, tell } = deps;
  const screens = createObservable<OpenScreens>({ adding: null, importing: null });
  let isRunning = false;
  let isApple = false;

  const showImport = (isHidden: boolean) => {
    const { importing } = screens.get();
    if (importing) screens.patch({ importing: { ...importing, isHidden } });
  };
  const begun = (isFromApple: boolean): ShownImport => ({
    isFromApple,
    report: null,
    progress: null,
    isHidden: false,
  });

  async function run(
    start: () => Promise<ImportReport | null>,
    { isFromApple = false, isShown = false, problem = UNREADABLE, ifNone = '' },
  ) {
    screens.patch({ adding: null });
    if (isRunning) {
      // One at a time: this one is shown again.
      showImport(false);
      return;
    }
    isRunning = true;
    isApple = isFromApple;
    tell(null); // the file before this one may have been no list
    screens.patch({ importing: isShown ? begun(isFromApple) : null });
    try {
      const report = await start();
      if (!report && ifNone) tell(ifNone);
      screens.patch({ importing: report && { ...begun(isFromApple), report } });
    } catch (error) {
      console.error('[Tessaline] 订阅没导入：', error);
      screens.patch({ importing: null });
      tell(problem);
    } finally {
      isRunning = false;
    }
  }

  reader.onImport((progress) => {
    if (!isRunning) return;
    screens.patch({ importing: { ...(screens.get().importing ?? begun(isApple)), progress } });
  });

  return {
    get: screens.get,
    subscribe: screens.subscribe,
    async add(text = '') {
      // What a link leads to can be seen without an account.
      if (text || (await deps.whenSignedIn())) screens.patch({ adding: text });
      else deps.signIn();
    },
    closeAdding() {
      screens.patch({ adding: null });
      if (screens.get().importing?.report) showImport(false);
    },
    importOpml: () => void run(reader.importOpml, {}),
    importOpmlFile: (path) => void run(() => reader.importOpmlFile(path), { isShown: true }),
    importApple() {
      const problem = '读不到苹果播客的订阅，可以从它导出 OPML 再导入';
      void run(reader.importApple, { isFromApple: true, problem, ifNone: problem });
    },
    async exportOpml() {
      screens.patch({ adding: null });
      try {
        const count = await reader.exportOpml();
        if (count !== null) tell(`导出了 ${count} 档订阅`);
      } catch (error) {
        console.error('[Tessaline] 订阅没导出：', error);
        tell('没导出成功，再试一次');
      }
    },
    closeImport() {
      if (screens.get().importing?.report) screens.patch({ importing: null });
      else showImport(true);
    },
    retry(url) {
      showImport(true);
      screens.patch({ adding: url });
    },
  };
}
