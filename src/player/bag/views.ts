export { BagModule } from './BagModule';
