export { FormationModule } from './FormationModule';
