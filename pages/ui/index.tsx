import './kit/tokens.css';
import './kit/base.css';
import { startUi } from './app/startUi';

startUi(tessaline);
