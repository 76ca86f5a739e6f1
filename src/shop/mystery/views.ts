export { ShenMiShopModule } from './ShenMiShopModule';
