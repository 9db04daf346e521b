export const AccountBill = {
  wrapperQov: '<div id="accountbill-wrapper"><div id="accountbill-content">%accountbill-content%</div></div>',
  contentQov: '<div id="accountbill" class="display-none"><div id="accountbill-info" class="display-none"></div></div>',
};
