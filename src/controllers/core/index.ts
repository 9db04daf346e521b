export { Cache } from './Cache';
export { CacheEdit } from './CacheEdit';
export { CacheNew } from './CacheNew';
export { Error } from './Error';
export { Print } from './Print';
