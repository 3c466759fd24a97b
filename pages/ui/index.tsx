/*
 * Entry point of the interface: hands the global tessaline to startUi.
 */
import { startUi } from './app/startUi';

startUi(tessaline);
