export { addColumnOnce } from './addColumnOnce';
export { MIGRATIONS } from './migrations';
