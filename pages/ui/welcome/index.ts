export { createFirstStart, type FirstStart } from './firstStart';
export { WelcomePage } from './WelcomePage';
