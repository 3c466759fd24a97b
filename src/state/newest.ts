/** Of several requests only the newest counts: what an older one still brings comes too late. */
export interface Newest {
  /** Takes the place of what was asked before. The answer tells whether it is still the newest. */
  begin(): () => boolean;
  /** The same for what belongs to the present request. */
  join(): () => boolean;
  /** What was asked before is no longer wanted. */
  drop(): void;
}

export function createNewest(): Newest {
  let newest = 0;
  function join() {
    const own = newest;
    return () => own === newest;
  }
  function drop() {
    newest += 1;
  }
  return {
    begin() {
      drop();
      return join();
    },
    join,
    drop,
  };
}
