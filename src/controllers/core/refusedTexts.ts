import { focusSelected } from '../../toolkit';
import { utils } from '../../utils';

interface Refused<Line, Field> {
  line: Line;
  field: Field;
  input: HTMLInputElement;
  /** Says why. */
  key: string;
}

/** What was typed into a list of lines and refused: it stands in its input, but not on its line. */
export class RefusedTexts<Line, Field> {
  all: Refused<Line, Field>[] = [];

  /** `inputOf` looks in the list as it is drawn now, from which a line may have gone. */
  constructor(
    private readonly messageEl: () => Element | null,
    private readonly inputOf: (line: Line, field: Field) => HTMLInputElement | null | undefined,
  ) {}

  has(input: HTMLInputElement): boolean {
    return this.all.some((refused) => refused.input === input);
  }

  /** What stands in these inputs is no longer refused. */
  forgive(inputs = this.all.map(({ input }) => input)): void {
    for (const input of inputs) utils.validation.removeUiError(input.parentElement, [input.id], null);
    utils.validation.removeUiError(null, null, this.messageEl());
    this.all = this.all.filter(({ input }) => !inputs.includes(input));
  }

  show(refused: readonly Refused<Line, Field>[] = this.all): void {
    for (const { input, key } of refused)
      utils.validation.setUiError(input.parentElement, [input.id], this.messageEl(), key);
  }

  /** To be called after every drawing: else the figure before a refused text would come back unnoticed. */
  restore(): void {
    const earlier = this.all;
    if (earlier.length) this.forgive();
    for (const refused of earlier) {
      const input = this.inputOf(refused.line, refused.field);
      if (!input) continue;
      input.value = refused.input.value;
      this.all.push({ ...refused, input });
    }
    this.show();
  }

  /** If a text stands refused, says why and puts the cursor there. */
  passesChecks(): boolean {
    const input = this.all.at(-1)?.input;
    focusSelected(input);
    this.show();
    return !input;
  }
}
