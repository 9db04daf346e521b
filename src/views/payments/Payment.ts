/**
 * Lays out the four payment steps as sibling containers, hidden at first like the element around
 * them.
 */
const step = (name: string) => `<div id="payment-${name}" class="payment-form-step display-none"></div>`;

export const Payment = {
  content: `
    <div id="payment-wrapper">
      <div id="payment" class="display-none">
        ${['paymentadd', 'paymentfilter', 'paymentsearch', 'journalsearch'].map(step).join('')}
      </div>
    </div>`,
};
