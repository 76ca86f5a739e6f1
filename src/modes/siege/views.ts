export { SeigeModule } from './SeigeModule';
