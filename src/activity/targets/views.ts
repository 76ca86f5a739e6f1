export { TargetModule } from './TargetModule';
