export { MoniZhdModule } from './MoniZhdModule';
