import type { Area } from 'react-easy-crop';
import { PICTURE_TIME } from '../../../common/data/dataRoutes';
import { AppError } from '../../../core/utils/AppError';
import { noop } from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { choosePicture, cropPicture, forgetPicture, isPicture } from '../../../platform/pictureFile';
import type { DataApi } from '../../api/ApiProxy';
import type { AlertConfig } from '../../overlay/AlertConfig';
import { wrapThrobber } from '../../utils/ThrobberUtils';

export interface UploadDependencies {
  readonly alert: (config: AlertConfig) => void;
  readonly uploadImage: DataApi['user']['uploadImage'];
  readonly showToast: (text: string) => void;
  /** Leaves the lobby and enters it again. */
  readonly reloadLobby: () => Promise<void>;
  readonly invalidateUser: () => Promise<void>;
}

/** Width and height of the uploaded picture, in pixels. The server refuses large files. */
const PICTURE_SIZE = 512;

const texts = LanguageTranslations;

/** Lets the user choose, crop and upload a new picture for their account. */
export class ImageUploadHandler {
  readonly dependencies: UploadDependencies;

  constructor(dependencies: UploadDependencies) {
    this.dependencies = dependencies;
  }

  readonly onUpload = async (): Promise<void> => {
    const picture = await choosePicture();
    if (!picture) return;
    const { showToast } = this.dependencies;
    try {
      if (!(await isPicture(picture))) throw new AppError(415, 'No picture');
      const area = await this.#askForArea(picture);
      if (!area) return;
      const content = await cropPicture(picture, area, PICTURE_SIZE);
      const data = { content, fileName: 'image', mimeType: 'image/jpeg' };
      await wrapThrobber(this.dependencies.uploadImage({ data }), PICTURE_TIME);
      await wrapThrobber(this.#showPicture()).catch(noop);
      showToast(texts.TOAST_IMAGE_UPLOAD_SUCCESS);
    } catch (error) {
      const { code = 500 } = error as Partial<AppError>;
      showToast(TextUtils.interpolate(texts.TOAST_IMAGE_UPLOAD_FAILURE, { code }));
    } finally {
      forgetPicture(picture);
    }
  };

  async #askForArea(picture: string): Promise<Area | undefined> {
    const { default: AvatarCropView } = await import('./AvatarCropView');
    let area: Area | undefined;
    const onArea = (next: Area) => {
      area = next;
    };
    return new Promise((resolve) =>
      this.dependencies.alert({
        component: <AvatarCropView picture={picture} onArea={onArea} />,
        cancelButton: { label: texts.BUTTON_CANCEL, callback: () => resolve(undefined) },
        okButton: { label: texts.BUTTON_CONTINUE, callback: () => resolve(area) },
      }),
    );
  }

  /** Enters the lobby again and reloads the user's profile, so that the new picture appears immediately. */
  async #showPicture(): Promise<void> {
    const { reloadLobby, invalidateUser } = this.dependencies;
    await reloadLobby();
    await invalidateUser();
  }
}
