// What joins the rooms: their pages, the way from one to another, and what is opened where.
export type { AppFrame, FolderShelf, Room } from './appFrame';
export { createShowTools } from './createShowTools';
export { createNavigation, type Navigation, type Shown } from './navigation';
export { createOneVoice } from './onlyOnePlays';
export { createOpener, type Opener, type OpenPlace, type PlaceOpeners, type Spot } from './opener';
export type { Page, PageName, PageView, StudySubject } from './page';
export { createQueuePlayer } from './queuePlayer';
export { createLineRun } from './savedLineRun';
export { createSearchField, type SearchField } from './searchField';
export { tellWhenSlow } from './tellWhenSlow';
