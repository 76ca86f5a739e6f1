import { resources } from '../../engine/resources';

/** Returns a value of the runtime configuration. Undefined until the configuration is loaded. */
export const getConfig = (key: string): any => resources.get('config_json')?.[key];

/**
 * Whether this is the test build. Players sign in there by typing an account name, and its resource groups are smaller.
 */
export const isTestBuild = (): boolean => getConfig('login') === 1;
