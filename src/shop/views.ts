export { ShopModule } from './ShopModule';
