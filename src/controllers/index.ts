import * as controllers from './all';

/** Every controller class under its name. The entry hands them to the registry. */
export { controllers };

type Classes = typeof controllers;

declare module '../utils/registry' {
  interface ControllerClasses extends Classes {}
}
