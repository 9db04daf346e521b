import * as accounts from './accounts';
import * as bills from './bills';
import * as calendar from './calendar';
import * as claims from './claims';
import * as clinical from './clinical';
import * as codes from './codes';
import * as core from './core';
import * as membership from './membership';
import * as payments from './payments';
import * as practice from './practice';
import * as reports from './reports';
import * as shell from './shell';

/** Every template object, under the name of its controller. */
export const views = Object.freeze({
  ...core,
  ...shell,
  ...practice,
  ...reports,
  ...accounts,
  ...membership,
  ...payments,
  ...codes,
  ...clinical,
  ...bills,
  ...claims,
  ...calendar,
});
