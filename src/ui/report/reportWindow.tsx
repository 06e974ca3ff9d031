import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { OverlayConfig } from '../overlay/OverlayConfig';
import { type ReportForm, ReportOverlay } from './ReportOverlay';

/** The window with the form for reporting a problem. */
export const reportWindow = (form: ReportForm): OverlayConfig => ({
  id: 'OVERLAY_REPORT',
  title: LanguageTranslations.REPORT_TITLE,
  content: <ReportOverlay form={form} />,
});
