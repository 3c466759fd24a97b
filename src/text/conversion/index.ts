export { applicationTables, createShippedTables } from './shippedTables';
export { type ConvertedLine, createTextConverter, type GlossQuery } from './textConverter';
