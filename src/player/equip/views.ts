export { EquipModule } from './EquipModule';
