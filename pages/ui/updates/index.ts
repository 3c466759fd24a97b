// New versions of the application: what is shown and said of them.
export { createUpdates, type Updates } from './createUpdates';
export { UpdateNotices } from './UpdateNotices';
export { UpdateStatus } from './UpdateStatus';
export { updateStatusText } from './updateTexts';
