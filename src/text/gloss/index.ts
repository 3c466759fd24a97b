export { amountAround, glossOfAmount } from './amounts';
export { glossWithNoun } from './collocations';
export { compoundGloss } from './compounds';
export { type DerivedWord, derivedFrom, derivedWordAt } from './derivedWords';
export { englishSense } from './englishSenses';
export { senseByExamples } from './exampleSenses';
export { grammarUse } from './grammarUses';
export { particleUse } from './particles';
export { glossBetween } from './senses';
