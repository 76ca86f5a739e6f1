export { FriendModule } from './FriendModule';
