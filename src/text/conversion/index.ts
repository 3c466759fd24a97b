export { applicationTables, createShippedTables } from './shippedTables';
export { type ConvertedLine, createTextConverter } from './textConverter';
