export { MaoXianPanel } from './MaoXianPanel';
