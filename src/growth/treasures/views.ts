export { BaoWuModule } from './BaoWuModule';
