export { YaoyuanModule } from './YaoyuanModule';
