import { resources } from '../../engine/resources';

/** A value of the runtime configuration; undefined before the first resources are there. */
export const getConfig = (key: string): any => resources.get('config_json')?.[key];

/** Whether this is the test build, which signs in with a typed account and has its own, smaller groups of resources. */
export const isTestBuild = (): boolean => getConfig('login') === 1;
