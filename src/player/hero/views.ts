export { RoleModule } from './RoleModule';
