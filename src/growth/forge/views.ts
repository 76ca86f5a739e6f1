export { LianLuModule } from './LianLuModule';
