export const BillHistory = { contentInput: '<div id="billhistory-billlist"></div>' };
