/** Every template object, under the name of its controller. */
export * as views from './all';
