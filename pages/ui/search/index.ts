// What the learner looks for, in the subscriptions and among all podcasts.
export { searchRoom } from './searchRoom';
