/**
 * Markup for waiting and for a failed load, from a full block down to a single line. The id
 * loading-percent-complete is an empty paragraph in content but the picture's container in
 * contentGif, where loading-percent is the separate paragraph. Waiting uses the status role, which
 * is read out politely, and failure uses alert, which interrupts.
 */
export const Loading = {
  wrapper: '<div id="loading-wrapper">%content%</div>',
  content: `
    <div id="loading" class="loading-block" role="status">
      <h2>%tmp_loading_label%</h2>
      <p class="heading">%tmp_loading_description%</p>
      <p id="loading-percent-complete"></p>
      <div class="loading-logo">
        <img src="./bin/images/logo-01-avatar.png" alt="">
        <img src="./bin/images/qov-avatar-loader.gif" alt="">
      </div>
    </div>`,
  contentSynopsis: '<p id="loading" class="loading-line" role="status">%stringz_loading_loading%</p>',
  contentFailure: '<p class="loading-failure message color-dark-red" role="alert">%tmp_message%</p>',
  contentGif: `
    <div id="loading-gif" class="loading-block" role="status">
      <p>%stringz_loading_loading%</p>
      <div id="loading-percent-complete" class="loading-picture">%loading-percent-complete%</div>
      <p id="loading-percent"></p>
    </div>`,
};
