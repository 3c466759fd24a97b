// Words of every study language but Japanese.
export { lemmaOf, tokenizePlainLine } from './plainWords';
