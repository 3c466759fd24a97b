export { createLibrary, type LibraryJobs } from './library';
