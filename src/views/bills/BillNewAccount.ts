import { wizardPage } from './wizardPage';

export const BillNewAccount = wizardPage({ name: 'BillNewAccount', submit: '%stringz_billnew_publishbill%' });
