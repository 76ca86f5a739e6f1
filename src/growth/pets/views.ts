export { ShenChongModule } from './ShenChongModule';
