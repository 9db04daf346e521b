/** The entry of the second script, which `Charts` fetches: the parts of the chart library that we draw with. */
import {
  ArcElement,
  BarController,
  BarElement,
  CategoryScale,
  Chart,
  LinearScale,
  LineController,
  LineElement,
  PieController,
  PointElement,
  Tooltip,
} from 'chart.js';

declare global {
  /** There once this script has run. */
  var chartLibrary: typeof Chart | undefined;
}

Chart.register(LineController, LineElement, PointElement, BarController, BarElement, PieController, ArcElement);
Chart.register(CategoryScale, LinearScale, Tooltip);

// A canvas is also e-mailed and printed as a picture: it must be finished at once, and must not be transparent.
Chart.defaults.animation = false;
Chart.register({
  id: 'whiteGround',
  beforeDraw({ ctx, width, height }) {
    ctx.save();
    ctx.fillStyle = 'white';
    ctx.fillRect(0, 0, width, height);
    ctx.restore();
  },
});

const page = getComputedStyle(document.documentElement);
Chart.defaults.font.family = page.getPropertyValue('--font');
Chart.defaults.color = page.getPropertyValue('--muted');
Chart.defaults.borderColor = page.getPropertyValue('--line');
Chart.defaults.maintainAspectRatio = false;

globalThis.chartLibrary = Chart;
