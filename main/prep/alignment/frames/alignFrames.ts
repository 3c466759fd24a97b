/** Frames that follow one another in both recordings, counted from the start of each. */
export interface Run {
  readonly ref: number;
  readonly local: number;
  readonly frames: number;
}

/** About a second. Shorter ones may be chance: a jingle, a little silence. */
const MIN_RUN = 38;
/** A cut may change a frame or two. */
const BRIDGE = 38;

const offsetOf = (run: Run) => run.local - run.ref;

/** The stretches that a copy shares with the standard recording, in the same order in both. */
export function alignFrames(standard: Uint32Array, local: Uint32Array, minRun = MIN_RUN): Run[] {
  const long = bridged(equalRuns(standard, local)).filter(({ frames }) => frames >= minRun);
  return extendedBackwards(mainChain(long), standard, local);
}

/** Silence and jingles repeat: they may lengthen a run, but don't tell where one begins. */
const REPEATED = -1;

function equalRuns(standard: Uint32Array, local: Uint32Array): Run[] {
  const places = new Map<number, number>();
  standard.forEach((hash, at) => {
    places.set(hash, places.has(hash) ? REPEATED : at);
  });
  const runs: Run[] = [];
  let begin = 0;
  let ref = REPEATED;
  const finish = (end: number) => {
    if (ref !== REPEATED) runs.push({ ref, local: begin, frames: end - begin });
  };
  local.forEach((hash, at) => {
    if (ref !== REPEATED && standard[ref + at - begin] === hash) return;
    finish(at);
    begin = at;
    ref = places.get(hash) ?? REPEATED;
  });
  finish(local.length);
  return runs;
}

function bridged(runs: readonly Run[]): Run[] {
  const kept: Run[] = [];
  for (const run of runs) {
    const last = kept.at(-1);
    const isNext =
      last !== undefined &&
      offsetOf(last) === offsetOf(run) &&
      run.ref - (last.ref + last.frames) <= BRIDGE;
    if (isNext) kept[kept.length - 1] = { ...last, frames: run.ref + run.frames - last.ref };
    else kept.push(run);
  }
  return kept;
}

/**
 * The runs that keep their order in both recordings and hold the most frames together. What both
 * copies carry at different places, such as the same advertisement, drops out. Takes and gives the
 * runs in the order of the local copy.
 */
function mainChain(runs: readonly Run[]): Run[] {
  interface Link {
    readonly run: Run;
    readonly total: number;
    readonly before?: Link;
    /** Frames at its head that the run before holds already. */
    readonly cut: number;
  }
  const links: Link[] = [];
  let best: Link | undefined;
  for (const run of runs) {
    let link: Link = { run, total: run.frames, cut: 0 };
    for (const before of links) {
      const cut = Math.max(0, before.run.ref + before.run.frames - run.ref);
      if (before.run.ref >= run.ref || cut >= MIN_RUN || cut >= run.frames) continue;
      const total = before.total + run.frames - cut;
      if (total > link.total) link = { run, total, before, cut };
    }
    links.push(link);
    if (!best || link.total > best.total) best = link;
  }
  const chain: Run[] = [];
  for (let link = best; link; link = link.before) {
    const { run, cut } = link;
    chain.unshift({ ref: run.ref + cut, local: run.local + cut, frames: run.frames - cut });
  }
  return chain;
}

/** A run begins at a hash that occurs once; equal frames before it belong to it too. */
function extendedBackwards(runs: readonly Run[], standard: Uint32Array, local: Uint32Array): Run[] {
  let refFloor = 0;
  let localFloor = 0;
  return runs.map((run) => {
    const room = Math.min(run.ref - refFloor, run.local - localFloor);
    let more = 0;
    while (more < room && standard[run.ref - more - 1] === local[run.local - more - 1]) more++;
    refFloor = run.ref + run.frames;
    localFloor = run.local + run.frames;
    return { ref: run.ref - more, local: run.local - more, frames: run.frames + more };
  });
}
