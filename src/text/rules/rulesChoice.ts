// Which rules the application page works with: the downloaded ones, or those it came with.
import { BUILTIN_RULES_INFO, builtinChecks } from './builtin';
import { type CompiledRules, compileRules } from './compile';
import {
  type ActiveRules,
  readActiveRules,
  readBadRev,
  rulesActive,
  rulesBadRev,
} from './storedRules';
import { validateChecks } from './validateChecks';

/**
 * Decides which compiled rules the page works with, and holds that choice in a closure beside a
 * cache of compiled rules. Loading reads the stored pack and the rev marked bad, validates and
 * compiles the pack, and falls back to the bundled rules when one of these steps fails.
 * `currentRules` never reads storage, so a newly stored pack counts only from the next load.
 */
interface RulesChoice {
  readonly rev: number;
  readonly source: 'bundled' | 'online';
  readonly key: string;
  readonly compiled: CompiledRules;
}

export interface RulesChooser {
  /** Chooses for the next episode. `changed` is true when the choice is another one. */
  loadColloquialRules(): Promise<{ readonly changed: boolean }>;
  currentRules(): CompiledRules;
  /** For downloaded rules that broke the analysis: never use them again. True when they were. */
  revertToBuiltinRules(): Promise<boolean>;
}

/** The stored pack when all of it is sound. */
function validateRulesPack(stored: unknown, badRev: number | null): ActiveRules | null {
  const pack = readActiveRules(stored, badRev);
  if (!pack) return null;
  try {
    return { ...pack, checks: validateChecks(pack.checks) };
  } catch (error) {
    console.warn('[Tessaline] 本机存的线上口语规则结构不对，这一集用安装包自带的规则：', error);
    return null;
  }
}

export function createRulesChooser(): RulesChooser {
  const rulesCompileCache = new Map<string, CompiledRules>();
  let choice: RulesChoice | undefined;

  // If `compile` throws, nothing is cached, and the next call with that key tries again.
  function compiledOnce(key: string, compile: () => CompiledRules): CompiledRules {
    const known = rulesCompileCache.get(key);
    if (known) return known;
    const compiled = compile();
    rulesCompileCache.set(key, compiled);
    return compiled;
  }

  function builtinChoice(): RulesChoice {
    const { rev } = BUILTIN_RULES_INFO;
    // The prefix keeps the sources apart: rev 7 bundled and rev 7 online are two cache entries,
    // and going from one to the other counts as a change.
    const key = `bundled:${rev}`;
    const compiled = compiledOnce(key, () => compileRules(builtinChecks));
    return { rev, source: 'bundled', key, compiled };
  }

  async function readPack(): Promise<ActiveRules | null> {
    try {
      const [stored, badRev] = await Promise.all([rulesActive.getValue(), rulesBadRev.getValue()]);
      return validateRulesPack(stored, readBadRev(badRev));
    } catch (error) {
      console.warn('[Tessaline] 读本机的口语规则失败，这一集用安装包自带的规则：', error);
      return null;
    }
  }

  function onlineChoice({ rev, checks }: ActiveRules): RulesChoice | undefined {
    const key = `online:${rev}`;
    try {
      const compiled = compiledOnce(key, () => compileRules(checks));
      return { rev, source: 'online', key, compiled };
    } catch (error) {
      console.warn('[Tessaline] 本机存的线上口语规则编译不了，这一集用安装包自带的规则：', error);
      return undefined;
    }
  }

  return {
    async loadColloquialRules() {
      const pack = await readPack();
      const next = (pack && onlineChoice(pack)) ?? builtinChoice();
      // The first load reports a change even for the bundled rules, unless `currentRules` had
      // already chosen them.
      const changed = next.key !== choice?.key;
      choice = next;
      return { changed };
    },
    currentRules() {
      choice ??= builtinChoice();
      return choice.compiled;
    },
    async revertToBuiltinRules() {
      if (choice?.source !== 'online') return false;
      const { rev } = choice;
      // Switches before the write is awaited, so `currentRules` gives the bundled rules at once,
      // even if the write fails. The rev has to be taken out first, because this replaces the
      // choice that holds it.
      choice = builtinChoice();
      try {
        await rulesBadRev.setValue(rev);
      } catch (error) {
        console.warn('[Tessaline] 好像版本没记上，下次还会再用它：', error);
      }
      return true;
    },
  };
}

/** The page's one choice. */
export const { loadColloquialRules, currentRules, revertToBuiltinRules } = createRulesChooser();
