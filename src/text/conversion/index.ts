export { applicationTables, createShippedTables } from './shippedTables';
export {
  type ConvertedLine,
  createTextConverter,
  type GlossQuery,
  MOST_GLOSSES,
} from './textConverter';
