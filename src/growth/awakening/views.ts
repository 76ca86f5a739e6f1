export { RoleAwakenModule } from './RoleAwakenModule';
