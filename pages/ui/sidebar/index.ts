// The column at the left of the window: pages, and the subscriptions in their folders.
export { Sidebar } from './Sidebar';
export { sidebarFrame } from './sidebarFrame';
