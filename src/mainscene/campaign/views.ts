export { GuaJiXQModule } from './GuaJiXQModule';
export { ShijieDTModule } from './ShijieDTModule';
