export { MainSkillModule } from './MainSkillModule';
