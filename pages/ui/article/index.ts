// Reading articles and books, and hearing them read aloud.

export type { ArticleDoc } from './aloud/articleReader';
export { articleRoom } from './articleRoom';
export { ArticlePicture } from './page/ArticlePicture';
export { coverUnlessShown } from './page/ArticleView';
export { ArticleStyleSwitch, articleStudy } from './page/articleStudy';
