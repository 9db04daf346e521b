/** The controller definition table: where each screen stands in the menus, and how it is titled and laid out. */
import type { ImageName } from '../../views/shell/Image';

/**
 * One row of the table. Rows refer to each other by plain strings, which the compiler does not
 * check against the names in `appDef`: a misspelt parent or family still compiles and simply
 * matches no row. When a screen is renamed, every row that names it has to change too.
 */
export interface Definition {
  /**
   * Not a unique key: a screen that stands in the menus of two families has a row for each, as
   * DiagnosisNew has for BillNew and for ScriptNew.
   */
  controllers_class: string;
  /**
   * A string-table placeholder such as `%stringz_billnew_title%`, not the text itself.
   */
  controllers_title: string;
  controllers_description: string;
  /**
   * Undefined for a screen defined without an icon, such as BillNew. Rows made by `tab` have one,
   * because there the icon is a required argument.
   */
  controllers_image?: ImageName;
  /** An entry of the top dashboard's menu. */
  controllers_main_menu?: boolean;
  /** The parent screen, in whose menu or tab row this one stands. */
  controllers_nested_menu_item?: string;
  /** A tab of its parent, drawn by the parent's `handleSetView<Name>` rather than opened through `App.init`. */
  controllers_sub_menu_item?: boolean;
  /** The family of screens of which this one is a variant. */
  inherit_controllers_class?: string;
  /** The family in whose variants' menus this one stands. */
  controllers_inherit_nested_menu_item?: string;
  /** Belongs to the edition: gets its backdrop and bottom bar, and may appear in menus below the top dashboard. */
  controllers_qov?: boolean;
  /** Shows its description as soon as it is drawn. */
  controllers_use_des?: boolean;
  controllers_display_none?: boolean;
  margin_top?: boolean;
}

/**
 * The short names in which the table is written; `screen` translates them into the fields of
 * `Definition`. A new option has no effect until `screen` copies it.
 */
interface Options {
  icon?: ImageName;
  /**
   * No row combines this with `parent`: an entry of the top dashboard's menu stands under no other
   * screen.
   */
  mainMenu?: boolean;
  /**
   * May itself be a tab: ScriptInfo has the parent AccountScript, whose own parent is Account.
   */
  parent?: string;
  /**
   * BillNewMedical and BillNewAccount both name BillNew here. They carry no `parent`; only BillNew
   * itself stands in the menu of DashboardZephraOnline.
   */
  variantOf?: string;
  /**
   * Names the family, not a single variant, so the one DiagnosisNew row with 'BillNew' serves both
   * BillNewMedical and BillNewAccount.
   */
  inFamily?: string;
  /**
   * Tabs get this from `tab` whatever their parent has: Settings is defined without it, yet its
   * tabs have it.
   */
  edition?: boolean;
  described?: boolean;
  marginTop?: boolean;
  /** The string-table group from which the title is borrowed; with `textsOf`, the description too. */
  titleOf?: string;
  /**
   * Replaces the screen's own group for both texts: BillItemListPatientLiable with 'billitemlist'
   * gets `%stringz_billitemlist_title%` and `%stringz_billitemlist_description%`.
   */
  textsOf?: string;
}

/**
 * Builds a row from a name and its options. An option left out still yields its key, with the
 * value undefined, so readers must test the value and not whether the key is present.
 * `controllers_sub_menu_item` is not set here; that field is what sets a tab apart from a screen.
 */
function screen(name: string, options: Options = {}): Definition {
  // The group defaults to the name in lower case, so BillNew reads its texts from 'billnew'.
  // `titleOf` outranks it for the title alone: ScriptInfo with the `titleOf` 'accountinfo' gets
  // `%stringz_accountinfo_title%` but keeps `%stringz_scriptinfo_description%`. Renaming a screen
  // therefore also changes the string-table keys it needs, unless `textsOf` pins them.
  const group = options.textsOf ?? name.toLowerCase();
  return {
    controllers_class: name,
    controllers_title: `%stringz_${options.titleOf ?? group}_title%`,
    controllers_description: `%stringz_${group}_description%`,
    controllers_image: options.icon,
    controllers_main_menu: options.mainMenu,
    controllers_nested_menu_item: options.parent,
    inherit_controllers_class: options.variantOf,
    controllers_inherit_nested_menu_item: options.inFamily,
    controllers_qov: options.edition,
    controllers_use_des: options.described,
    margin_top: options.marginTop,
  };
}

/**
 * Builds on `screen` and makes the parent and the icon compulsory, since a tab is drawn in its
 * parent's row. `options` is left for the rest, which in this table means `titleOf` and `textsOf`.
 */
function tab(name: string, parent: string, icon: ImageName, options: Options = {}): Definition {
  // The order of the spreads matters. The arguments come after `options`, so a `parent`, `icon` or
  // `edition` given there is overridden, and the tab mark is added last, to the finished row.
  return { ...screen(name, { ...options, parent, icon, edition: true }), controllers_sub_menu_item: true };
}

/** The order is that of the menus. */
export const appDef: readonly Definition[] = [
  screen('Dashboard'),
  screen('DashboardZephraOnline', { mainMenu: true, edition: true, icon: 'iconQovPng' }),
  screen('BillNew', { parent: 'DashboardZephraOnline' }),
  screen('BillNewMedical', { variantOf: 'BillNew' }),
  screen('BillNewAccount', { variantOf: 'BillNew' }),
  screen('DiagnosisNew', { inFamily: 'BillNew' }),
  screen('ProcedureNew', { inFamily: 'BillNew' }),
  screen('MaterialNew', { inFamily: 'BillNew' }),
  screen('MedicineNew', { inFamily: 'BillNew' }),
  screen('Claim', { edition: true, icon: 'iconBillPng' }),
  tab('ClaimInfo', 'Claim', 'iconInfoPng', { textsOf: 'claim' }),
  screen('Bill'),
  screen('BillAccount', { parent: 'Bill' }),
  screen('BillHistory', { parent: 'Bill' }),
  screen('BillPay', { parent: 'Bill' }),
  screen('BillRepeat', { parent: 'Bill' }),
  screen('BillDelete'),
  screen('BillList'),
  screen('BillItemList'),
  screen('BillItemListPatientLiable', { textsOf: 'billitemlist' }),
  screen('BillHistoryList'),
  screen('PatientList'),
  screen('ScriptNew', { parent: 'DashboardZephraOnline' }),
  screen('ScriptNewAccount', { variantOf: 'ScriptNew' }),
  screen('DiagnosisNew', { inFamily: 'ScriptNew' }),
  screen('MedicineNew', { inFamily: 'ScriptNew' }),
  screen('PayNew', { parent: 'DashboardZephraOnline' }),
  screen('PayNewMedical', { variantOf: 'PayNew' }),
  screen('PayNewAccount', { variantOf: 'PayNew' }),
  screen('PayList'),
  screen('AllocateNew', { inFamily: 'PayNew' }),
  screen('PatientNew', { parent: 'DashboardZephraOnline' }),
  screen('Account', { edition: true, icon: 'iconAccountPng' }),
  screen('AccountBillNew', { parent: 'Account' }),
  screen('AccountScheduleNew', { parent: 'Account' }),
  tab('AccountInfo', 'Account', 'iconInfoPng'),
  tab('AccountDependent', 'Account', 'iconDepPng'),
  tab('AccountBill', 'Account', 'iconBillPng'),
  tab('AccountHistory', 'Account', 'iconHistoryPng'),
  tab('AccountScript', 'Account', 'iconRxPng'),
  tab('ScriptInfo', 'AccountScript', 'iconInfoPng', { titleOf: 'accountinfo' }),
  tab('AccountElectronicHealthRecord', 'Account', 'iconEhrPng'),
  tab('ElectronicHealthRecord', 'AccountElectronicHealthRecord', 'iconAddPng'),
  tab('ElectronicHealthRecordDashboard', 'AccountElectronicHealthRecord', 'iconInfoPng'),
  tab('BillInfo', 'AccountBill', 'iconInfoPng', { titleOf: 'accountinfo' }),
  tab('ReportInvoice', 'AccountBill', 'iconBillPng'),
  tab('ReportQuote', 'AccountBill', 'iconQuotePng'),
  tab('FamilyCheck', 'Account', 'iconDepAcceptPng'),
  tab('ReportAccountStatement', 'Account', 'iconReportPng'),
  tab('Document', 'Account', 'iconFilePng'),
  tab('AccountNote', 'Account', 'iconNotePng'),
  tab('AccountQuote', 'Account', 'iconQuotePng'),
  tab('AccountEmployer', 'Account', 'iconCompanyPng'),
  tab('AccountSms', 'Account', 'iconSmsPng'),
  screen('AccountSearch', { parent: 'DashboardZephraOnline' }),
  screen('BillSearch', { parent: 'DashboardZephraOnline' }),
  screen('DashboardReport', { parent: 'DashboardZephraOnline' }),
  screen('ClaimsTracker', { described: true, marginTop: true, icon: 'iconCtPng' }),
  screen('ClaimsList', { parent: 'ClaimsTracker', edition: true, marginTop: true, icon: 'iconClPng' }),
  screen('Claims', { edition: true, icon: 'iconBillPng' }),
  screen('ClaimsAccount', { parent: 'Claims' }),
  screen('ClaimsHistory', { parent: 'Claims' }),
  screen('ClaimsPay', { parent: 'Claims' }),
  screen('ClaimsResubmit'),
  screen('ClaimsReverse'),
  screen('ClaimsEdit'),
  screen('ClaimsRepeat', { parent: 'Claims' }),
  screen('PracticePerformance', { mainMenu: true, described: true, marginTop: true, icon: 'iconPpPng' }),
  screen('Settings', { mainMenu: true, icon: 'iconSettingsPng' }),
  tab('PracticeDetails', 'Settings', 'iconPracticeDetailsPng'),
  tab('UserSettings', 'Settings', 'iconSettingsPng'),
  tab('PracticeBankDetail', 'Settings', 'iconBankDetailsPng'),
  tab('TarrifAdjustmentNew', 'Settings', 'iconTarrifAdjustmentPng'),
  tab('PracticeUser', 'Settings', 'iconPracticeUserPng'),
  tab('PracticeLocation', 'Settings', 'iconPracticeLocationPng'),
  tab('PracticeContact', 'Settings', 'iconPracticeContactPng'),
  tab('PracticeScriptZero', 'Settings', 'iconScriptZeroPng'),
  tab('PracticeBilling', 'Settings', 'iconScriptSepPng'),
  tab('PracticeScheduleStatus', 'Settings', 'iconScheduleStatusPng'),
  screen('LoginLog', { mainMenu: true, marginTop: true, icon: 'iconLoginLogPng' }),
  screen('PracticeBandwidth', { mainMenu: true, marginTop: true, icon: 'iconBandwidthPng' }),
  screen('UserQov', { mainMenu: true, marginTop: true, icon: 'iconPracticePng' }),
  screen('ClaimsResponsePending', { mainMenu: true, marginTop: true, icon: 'iconResponsePendingPng' }),
  screen('Bureau', { mainMenu: true, described: true, marginTop: true, icon: 'iconBureauPng' }),
  screen('LogOut', { mainMenu: true, described: true, marginTop: true, icon: 'iconLogoutPng' }),
  screen('ReportDaySummary', { parent: 'DashboardReport' }),
  screen('ReportAgeAnalysis', { parent: 'DashboardReport' }),
  screen('ReportTransactionAge', { parent: 'DashboardReport' }),
  screen('ReportDailyAuditTrail', { parent: 'DashboardReport' }),
  screen('ReportTransaction', { parent: 'DashboardReport' }),
  screen('ReportTransactionMonth', { parent: 'DashboardReport' }),
  screen('ReportFinancialStatus', { parent: 'DashboardReport' }),
  screen('ReportUserLog', { parent: 'DashboardReport' }),
  screen('Template', { parent: 'DashboardZephraOnline', edition: true, icon: 'iconTemplatePng' }),
  tab('BillTemplate', 'Template', 'iconInfoPng'),
  screen('PracticeCalendar', { parent: 'DashboardZephraOnline', edition: true, icon: 'iconCalendarPng' }),
  tab('PracticeCalendarInfo', 'PracticeCalendar', 'iconInfoPng'),
  screen('PhoneEdit'),
  screen('AddressEdit'),
  screen('EmailEdit'),
  screen('MedicalSchemeNew'),
  screen('MedicalSchemeEdit'),
  screen('MedicalSchemeDependentEdit'),
  screen('AccountDependentEdit'),
  screen('ScheduleEdit', { edition: true, icon: 'iconPaymentPng' }),
  screen('BankDetailNew'),
  screen('BankDetailEdit'),
  screen('InsufficientPrivileges', { edition: true, icon: 'iconInfoPng' }),
  screen('Report', { parent: 'DashboardZephraOnline', edition: true, icon: 'iconReportPng' }),
  tab('ReportSearch', 'Report', 'iconSearchPng'),
  screen('Payment', { parent: 'DashboardZephraOnline', edition: true, icon: 'iconPaymentPng' }),
  tab('PaymentAdd', 'Payment', 'iconAddPng'),
  tab('PaymentFilter', 'Payment', 'iconFilterPng'),
  tab('PaymentSearch', 'Payment', 'iconSearchPng'),
  tab('JournalSearch', 'Payment', 'iconJournalPng'),
  screen('EdiLog', { parent: 'DashboardZephraOnline', edition: true, icon: 'iconLogPng' }),
  tab('EdiFilter', 'EdiLog', 'iconFilterPng'),
  tab('EdiSearch', 'EdiLog', 'iconSearchPng'),
  screen('Patient', { parent: 'DashboardZephraOnline', edition: true, icon: 'iconPatientPng' }),
  tab('PatientSearch', 'Patient', 'iconSearchPng'),
  screen('FinancialMovement', { edition: true, icon: 'iconMovementPng' }),
  tab('FinancialMovementAdd', 'FinancialMovement', 'iconAddPng'),
  tab('PatientAdd', 'Patient', 'iconAddPng'),
  screen('Pay', { edition: true, icon: 'iconPaymentPng' }),
  tab('PayInfo', 'Pay', 'iconInfoPng'),
  screen('Journal', { edition: true, icon: 'iconJournalPng' }),
  tab('JournalAdd', 'Journal', 'iconAddPng'),
  tab('JournalInfo', 'Journal', 'iconInfoPng'),
  screen('Dental', { edition: true, icon: 'iconDentalPng' }),
];

/**
 * Finds a row by its exact name, case included, and answers undefined for a name without one, so
 * callers have to handle that. The result is the table's own object and not a copy: changing it
 * would change the definition for every later caller.
 */
export function definitionOf(name: string): Definition | undefined {
  // The first match wins. For DiagnosisNew and MedicineNew that is the row of the BillNew family;
  // the ScriptNew rows further down are reached only by going through `appDef` itself. Reordering
  // the table can thus change this answer as well as the menus.
  return appDef.find((row) => row.controllers_class === name);
}
