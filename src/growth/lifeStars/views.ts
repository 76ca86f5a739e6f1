export { LifeStarModule } from './LifeStarModule';
