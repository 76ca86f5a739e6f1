export { FristZhdModule } from './FristZhdModule';
