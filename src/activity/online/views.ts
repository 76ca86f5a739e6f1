export { HDZaiXianModule } from './HDZaiXianModule';
