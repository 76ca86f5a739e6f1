export { ShenBingModule } from './ShenBingModule';
