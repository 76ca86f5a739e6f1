export { TowerModule } from './TowerModule';
