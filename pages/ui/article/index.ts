// Reading articles and books, and hearing them read aloud.
export { articleRoom } from './articleRoom';
export { articleStudy } from './page/articleStudy';
export { type ArticleDoc, type ArticleReader, createArticleReader } from './reading/articleReader';
