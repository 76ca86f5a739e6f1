export { BoatModule } from './BoatModule';
