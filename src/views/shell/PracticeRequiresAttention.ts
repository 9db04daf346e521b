/**
 * Lists what needs attention, one button to a line with its label and count. Handler and argument
 * are both tokens, so each line can lead somewhere else. An empty list and a failed count have
 * separate texts, so a failure does not read as nothing to do.
 */
export const PracticeRequiresAttention = {
  wrapper: `
    <div id="practicerequiresattention-wrapper">
      <div id="practicerequiresattention-content">%practicerequiresattention-content%</div>
    </div>`,
  content: '<div id="practicerequiresattention"><div id="practicerequiresattention-notification"></div></div>',
  line: `
    <button type="button" class="attention-line %tmp_color%" title="%stringz_requiresattention_edilogclaimstoaction%"
      data-click="%tmp_function%" data-arg="%tmp_type%">
      <span class="heading">%tmp_display% : %tmp_count%</span>
    </button>`,
  contentNothingToAction: '<p class="empty">%stringz_requiresattention_nothingtoaction%</p>',
  contentFailed: '<p class="message color-dark-red">%stringz_requiresattention_notcounted%</p>',
};
