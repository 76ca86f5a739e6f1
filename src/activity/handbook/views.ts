export { TuJianModule } from './TuJianModule';
