export { type Articles, createArticles } from './articles';
