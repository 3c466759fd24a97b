export { applicationTables, createShippedTables, type ShippedTables } from './shippedTables';
export {
  type ConvertedLine,
  createTextConverter,
  type GlossQuery,
  type TextConverter,
} from './textConverter';
