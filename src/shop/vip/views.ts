export { VipModule } from './VipModule';
