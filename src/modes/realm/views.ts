export { MiJingModule } from './MiJingModule';
