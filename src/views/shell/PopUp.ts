export const PopUp = {
  content: '<div id="popup"><h3 class="color-orange">%pop_up_title%</h3><p>%pop_up_message%</p></div>',
};
