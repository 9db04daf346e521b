export { AccountViewList } from './AccountViewList';
export { AccountViewNew } from './AccountViewNew';
export { Address, AddressList, AddressNew } from './Address';
export { Email, EmailList, EmailNew } from './Email';
export { Employer } from './Employer';
export { Person } from './Person';
export { PersonNew } from './PersonNew';
export { Phone, PhoneList, PhoneNew } from './Phone';
