/** The blocks that the details form hosts: it draws them, and reads them in the order in which they are checked. */

import type { Callback, Data } from '../../models';
import type { AccountHeader, Composite } from '../../models/accounts/account';
import type { DependantRow, NestedMembership } from '../../models/membership/records';
import { find, findAll, setSelect, setSwitch, toggle } from '../../toolkit';
import { controller, newController, staysAsTyped, utils } from '../../utils';
import { selectState } from '../core/choices';
import { isMain, isStoredMain } from '../membership/cover';
import { BLOCK, updateBlock } from '../membership/dependantBlocks';
import type { DoctorContact } from '../practice/doctors';
import type { LocationSelectCallback } from '../practice/PracticeLocation';
import { main } from '../shell/main';
import type { Contacts, Details } from './accountRequests';
import { referenceOf, viewedPatient } from './composite';

type Block = 'account' | 'people' | 'scheme' | 'phone' | 'email' | 'address';

/** The ids of each block's host and of its message element. */
const BLOCKS: Record<Block, [string, string]> = {
  account: ['accountinfo-content', 'accountinfo-accountvalidation'],
  people: ['accountinfo-patientedit', 'accountinfo-patienteditvalidation'],
  scheme: ['accountinfo-schemeedit', 'accountinfo-schemevalidation'],
  phone: ['accountinfo-phoneedit', 'accountinfo-phonevalidation'],
  email: ['accountinfo-emailedit', 'accountinfo-emailvalidation'],
  address: ['accountinfo-addressedit', 'accountinfo-addressvalidation'],
};

const LOCATION_SELECT = 'pos-select';
const CODE_SELECT = 'medical_scheme_dependent_code';

/** What a block answers at once. Nothing when it fails or is silent, having said why. */
function answerOf<T>(read: (cb: Callback<T>) => void): { value?: T } | undefined {
  let answer: { value?: T } | undefined;
  read((error, value) => {
    if (!error) answer = { value: value ?? undefined };
  });
  return answer;
}

/** What one drawing of an account's details form hands on to the next. */
export interface OfAccount {
  /** The listed ones. */
  locations: Data<'Pos'>[];
  /** What has been typed into: the account's own, and the membership, which waits until its person is on show. */
  fields: Map<string, { host: Element; isAsDrawn(): boolean }>;
  /** Whether the person was chosen by keyboard: the arrow keys then go on to the next. Absent after a save. */
  isStepping?: boolean;
}

/** The details form on the page: of the given account, or without one of a new account. */
export class AccountForm {
  ofAccount: OfAccount = { locations: [], fields: new Map() };

  constructor(
    readonly el: HTMLElement,
    private readonly account?: Composite,
  ) {}

  part<E extends HTMLElement = HTMLElement>(id: string): E {
    return find<E>(this.el, `[id="${id}"]`);
  }

  block(name: Block): [host: HTMLElement, message: HTMLElement] {
    const [host, message] = BLOCKS[name];
    return [this.part(host), this.part(message)];
  }

  personBlocks(): [block: HTMLElement, message: HTMLElement][] {
    const [host, message] = this.block('people');
    return findAll(host, '.person').map((block) => [block, message]);
  }

  /** What was typed into earlier forms for the account stays. What was typed for one of its people is dropped. */
  setViewBlocks(before?: OfAccount): void {
    const { account } = this;
    const [patient, reference] = [viewedPatient(account), referenceOf(account)];
    const host = (name: Block) => ({ el: this.block(name)[0] });
    newController('MedicalSchemeDependentNew').handleSetViewInput({
      ...host('people'),
      medicalSchemeDependent: patient,
    });
    newController('MedicalSchemeNew').handleSetViewInput({
      ...host('scheme'),
      medicalScheme: account?.account_medical_scheme && { medical_scheme_account_uuid: reference },
      mainMember: patient?.medical_scheme_dependent_main,
      required: !account,
    });

    const keepsTyped = !!before;
    const contacts = (name: Block, baseAmt: number) => ({ ...host(name), blockMore: true, baseAmt, keepsTyped });
    controller('PhoneNew').handleSetViewInput({ ...contacts('phone', 3), phone: { phone_account_uuid: reference } });
    controller('EmailNew').handleSetViewInput({ ...contacts('email', 2), email: { email_account_uuid: reference } });
    controller('AddressNew').handleSetViewInput({
      ...contacts('address', 1),
      address: { address_account_uuid: reference },
    });

    this.ofAccount = before ?? this.ofAccount;
    this.setViewSelects();
    this.setViewTyped();
  }

  private setViewTyped(): void {
    const { fields } = this.ofAccount;
    const [scheme] = this.block('scheme');
    const [patient, membership] = [viewedPatient(this.account), this.account?.account_medical_scheme];
    const [person, isMainMember] = [patient?.person_id, isStoredMain(patient ?? {})];
    const { medical_scheme_admin_id: admin, medical_scheme_plan_id: plan } = membership ?? {};
    // An input is typed into with its label, and a select chosen in with its host: these move over as they are.
    const hosts = {
      reference: find(this.el, '.field:has([id="account_file_ref"])'),
      location: this.part('account-location'),
      doctor: this.part('account-doctor'),
      // What was typed over one membership must not replace another that has been stored since.
      [`${[person, isMainMember, admin, plan, membership?.medical_scheme_membership_code]}`]: scheme,
    };
    for (const [key, host] of Object.entries(hosts)) {
      const typed = fields.get(key);
      if (typed) host.replaceWith(typed.host);
      else fields.set(key, { host, isAsDrawn: staysAsTyped(host) });
    }
  }

  /** For the form of another person. What is kept is taken off this one, which would else stay in memory. */
  leave(): OfAccount {
    const { fields } = this.ofAccount;
    this.ofAccount.isStepping = document.activeElement?.matches('select');
    for (const [key, { host, isAsDrawn }] of fields) {
      // A list that is still to come would not reach it.
      if (isAsDrawn() || host.querySelector('[class^="loading"]')) fields.delete(key);
      else host.remove();
    }
    return this.ofAccount;
  }

  /** What was typed for others is still to be saved. */
  endSave(): void {
    const { fields } = this.ofAccount;
    this.ofAccount.isStepping = undefined;
    for (const [key, { host }] of fields) if (host.isConnected) fields.delete(key);
  }

  /** Their callbacks outlast the drawing, and must not hold the form before. */
  private setViewSelects(): void {
    const { account, ofAccount } = this;
    const location = account ? account.account_location : main.location;
    const keepLocations: LocationSelectCallback = (...answer) => {
      if (answer[3] === 'all') ofAccount.locations = answer[2];
    };
    controller('PracticeLocation').handleSetViewSelect(this.part('account-location'), location, true, keepLocations);
    const doctor = { elId: this.part('account-doctor'), val: account?.account_doctor, label: true };
    controller('PracticeContact').handleSetViewSelect(doctor, () => {});
  }

  /** With the drawing, and again once the people were read, perhaps with newer details of the patient. */
  updatePatient(account: Composite): void {
    const patient = viewedPatient(account) ?? {};
    const [people] = this.block('people');
    updateBlock(find(people, BLOCK), patient);
    this.part('accountinfo-age').textContent = String(utils.datetime.calculateAge(patient.person_dob) ?? '');
    const members = (account.account_medical_scheme && account.account_medical_dependent) || [];
    toggle(this.part('accountinfo-dependant'), !isMain(patient) && members.some(isStoredMain));
  }

  /** Shapes the form of a new account for a scheme account or a private one, and clears what was chosen of the other. */
  setViewType(withScheme: boolean): void {
    const administrator = this.el.querySelector<HTMLSelectElement>('[id="medical_scheme_admin_id"]');
    if (administrator) setSelect(administrator, 'Default', { notify: true });
    toggle(this.part('accountinfo-scheme'), withScheme);
    findAll(this.el, '.medicalschemedependent-dependent-details').forEach((cover, position) => {
      toggle(cover, withScheme);
      setSelect(find(cover, `[id="${CODE_SELECT}"]`), 'Default');
      setSwitch(find(cover, '[id="medical_scheme_dependent_main"]'), withScheme && position === 0);
      if (withScheme) utils.validation.setUiRequired(cover, [CODE_SELECT]);
      else utils.validation.removeUiRequired(cover, [CODE_SELECT]);
    });
  }

  /** Nothing at the first failure, which then shows. `faultOf` is the check that spans the scheme and the people. */
  read(header: AccountHeader, faultOf: (details: Details) => string | undefined): Details | undefined {
    utils.validation.setUiPassed(this.el, [LOCATION_SELECT], this.part('accountinfo-validation'));
    const contacts = this.readContacts();
    const scheme =
      contacts &&
      this.readBlock<NestedMembership>('scheme', (host, message, cb) =>
        controller('MedicalSchemeNew').handleDoSaveMedicalSchemeUiInput(host, message, cb),
      );
    if (!scheme) return undefined;
    const people = this.readBlock<DependantRow[]>('people', (host, message, cb) =>
      controller('MedicalSchemeDependentNew').handleDoSaveDependentUiInput(host, message, !scheme.value, cb),
    )?.value;
    if (!people) return undefined;

    const [doctors, locations] = [this.part('account-doctor'), this.part('account-location')];
    const doctor = answerOf<DoctorContact>((cb) => controller('PracticeContact').handleGetSelectDoctor(doctors, cb));
    const location = locations.querySelector('select')?.value;
    const details = {
      ...contacts,
      header,
      scheme: scheme.value,
      people: people.map((person) => utils.store.removeTmpsProps(person)),
      locationId: location === undefined ? undefined : Number(location),
      doctorId: doctor?.value?.practice_contact_id,
    };

    const fault = faultOf(details);
    const isMissing = (host: HTMLElement) => ['loading', 'failed'].includes(selectState(host));
    if (fault) return this.refuse(fault);
    if (isMissing(locations)) return this.refuse('%stringz_accountinfo_waitforlocations%');
    if (isMissing(doctors)) return this.refuse('%stringz_accountinfo_waitfordoctors%');
    if (location === 'Default') return this.refuse('%stringz_validation_locationrequired%', [LOCATION_SELECT]);
    return details;
  }

  /** The contact details that the blocks were drawn from. They are there once `read` has passed. */
  storedContacts(): Contacts {
    return {
      phones: controller('PhoneNew').getDrawnEntries(),
      emails: controller('EmailNew').getDrawnEntries(),
      addresses: controller('AddressNew').getDrawnEntries(),
    };
  }

  /** A request holds only the id of its location. */
  withLocationName(saved: Composite): Composite {
    const location = this.ofAccount.locations.find(({ pos_id }) => Number(pos_id) === saved.account_location?.pos_id);
    if (!location) return saved;
    return { ...saved, account_location: { ...saved.account_location, pos_location: location.pos_location } };
  }

  refuse(key: string, fields: string[] = []): undefined {
    const message = this.part('accountinfo-validation');
    utils.validation.setUiFailed(this.el, fields, message, key);
    if (!fields.length) message.scrollIntoView?.({ block: 'nearest' });
  }

  /** Save is pressed anywhere in the long form. A failure that has no input to take the focus is scrolled to. */
  private readBlock<T>(name: Block, read: (host: HTMLElement, message: HTMLElement, cb: Callback<T>) => void) {
    const [host, message] = this.block(name);
    const answer = answerOf<T>((cb) => read(host, message, cb));
    if (!answer && !host.querySelector('[aria-invalid]')) message.scrollIntoView?.({ block: 'center' });
    return answer;
  }

  private readContacts(): Contacts | undefined {
    const phones = this.readBlock<Data<'Phone'>[]>('phone', (host, message, cb) =>
      controller('PhoneNew').handleDoSavePhoneUiInput(host, message, cb),
    );
    if (!phones) return undefined;
    const emails = this.readBlock<Data<'Email'>[]>('email', (host, message, cb) =>
      controller('EmailNew').handleDoSaveEmailUiInput(host, message, cb),
    );
    if (!emails) return undefined;
    const addresses = this.readBlock<Data<'Address'>[]>('address', (host, message, cb) =>
      controller('AddressNew').handleDoSaveAddressUiInput(host, message, cb),
    );
    return addresses && { phones: phones.value, emails: emails.value, addresses: addresses.value };
  }
}
