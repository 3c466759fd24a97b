// The parts of the analyser's package that its own types leave out.

declare module 'kuromoji/src/Tokenizer.js' {
  import type { DynamicDictionaries, IpadicFeatures, Tokenizer } from 'kuromoji';

  // A constant with a construct signature, as the published Tokenizer is a type alone, which `new`
  // cannot take.
  const Analyser: new (dictionaries: DynamicDictionaries) => Tokenizer<IpadicFeatures>;
  export default Analyser;
}

declare module 'kuromoji/src/loader/DictionaryLoader.js' {
  import type { DynamicDictionaries } from 'kuromoji';
  export default class DictionaryLoader {
    constructor(folder: string);
    readonly dic: DynamicDictionaries;
    load(done: (error: unknown, dictionaries: DynamicDictionaries) => void): void;
  }
}

declare module 'kuromoji/src/viterbi/ViterbiLattice.js' {
  import type { ViterbiLattice, ViterbiNode } from 'kuromoji';

  // The outer index is where words end, counted from one: two letters that open a sentence stand
  // in list 2. Where no word ends there is no list.
  const Lattice: new () => ViterbiLattice & { readonly nodes_end_at: ViterbiNode[][] };
  export default Lattice;
}

declare module 'kuromoji/src/viterbi/ViterbiNode.js' {
  import type { ViterbiNode } from 'kuromoji';

  // `start` counts from one, and `length` takes in a gap behind the word: two letters and one gap
  // make 3, while `surface` keeps the two.
  const Node: new (
    wordId: number,
    cost: number,
    start: number,
    length: number,
    type: 'KNOWN' | 'UNKNOWN',
    leftId: number,
    rightId: number,
    surface: string,
  ) => ViterbiNode;
  export default Node;
}
